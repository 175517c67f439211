namespace Ironvale.Server;

/// <summary>The initial state of a new account.</summary>
internal sealed record NewAccountSettings
{
    public required Dictionary<FactionCurrency, long> Currency { get; init; }

    /// <summary>Core names.</summary>
    public required string[] Cards { get; init; }

    /// <summary>The keys of an account that skips the tutorial.</summary>
    public required int[] Keys { get; init; }
    public required Letter WelcomeMail { get; init; }
}
