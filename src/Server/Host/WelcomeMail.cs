namespace Ironvale.Server;

/// <summary>The first mail of every player; title and description are keys of texts.</summary>
internal sealed record WelcomeMail(string Title, string Description, long Credits);
