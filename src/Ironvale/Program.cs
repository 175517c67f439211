using Ironvale;

return new PlayCommand().Parse(args).Invoke();
