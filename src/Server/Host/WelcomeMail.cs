namespace Ironvale.Server;

/// <summary>Every player's first mail; title and description are text keys.</summary>
internal sealed record WelcomeMail(string Title, string Description, long Credits);
