namespace Ironvale.Server;

/// <summary>What a new account begins with.</summary>
internal sealed record NewAccountSettings
{
    public required Dictionary<FactionCurrency, long> Currency { get; init; }

    /// <summary>Core names.</summary>
    public required string[] Cards { get; init; }
    public required int[] Keys { get; init; }
    public required WelcomeMail WelcomeMail { get; init; }
}

/// <summary>The first mail of every player; title and description are keys of texts.</summary>
internal sealed record WelcomeMail(string Title, string Description, long Credits);
