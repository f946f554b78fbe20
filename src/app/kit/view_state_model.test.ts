import { expect, test, vi } from 'vitest';
import { HttpError } from '../../plugins/http/http_error';
import { UnAuthorizedException } from './un_authorized_exception';
import { ViewStateModel } from './view_state_model';

test.each([
  [new HttpError('connectTimeout', 'no answer'), 'networkTimeOutError', 'no answer'],
  [new HttpError('connection', 'unreachable'), 'networkTimeOutError', 'unreachable'],
  [new HttpError('response', 'status 500'), 'defaultError', 'status 500'],
  [
    new HttpError('other', 'refused', { cause: new UnAuthorizedException('log in again') }),
    'unauthorizedError',
    'log in again',
  ],
  [new HttpError('other', 'useless', { cause: 'no such game' }), 'defaultError', 'no such game'],
  [new SyntaxError('bad JSON'), 'defaultError', 'bad JSON'],
  [undefined, 'defaultError', 'undefined'],
])('after %s the views find the reason at once', (failure, errorType, message) => {
  const model = new ViewStateModel();
  const seen = vi.fn();
  model.addListener(() => seen(model.viewState, model.viewStateError));
  model.setBusy();
  model.setError(failure);
  model.setIdle();
  expect(seen.mock.calls).toEqual([
    ['busy', undefined],
    ['error', { errorType, message }],
    ['idle', undefined],
  ]);
});

test('a load that ends after its page is gone tells nobody', () => {
  const model = new ViewStateModel();
  const redraw = vi.fn();
  model.addListener(redraw);
  model.dispose();
  model.setIdle();
  expect(redraw).not.toHaveBeenCalled();
});
