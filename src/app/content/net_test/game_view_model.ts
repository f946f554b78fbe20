import { ViewStateModel } from '../../kit/view_state_model';
import { GameRepository } from '../../web/game_repository';

/** The search of the network test. */
export class GameViewModel extends ViewStateModel {
  /** Answers nothing after a failure. */
  async searchGames() {
    this.setBusy();
    try {
      const games = await GameRepository.searchGames();
      this.setIdle();
      return games;
    } catch (error) {
      this.setError(error);
      return undefined;
    }
  }
}
