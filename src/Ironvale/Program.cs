/*
 * Attaches to a console first, then runs the play command and returns its result.
 */
using Ironvale;

ParentConsole.Attach();
return new PlayCommand().Parse(args).Invoke();
