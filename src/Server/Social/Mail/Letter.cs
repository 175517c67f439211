namespace Ironvale.Server;

/// <summary>A stored mail with its attachments. Title and description are text keys or literal texts.</summary>
internal sealed record Letter(string Title, string Description)
{
    /// <summary>The title is a name that a player chose, and must not be taken for a text key.</summary>
    public bool HasLiteralTitle { get; init; }

    /// <summary>For the faction that is played when the mail is collected.</summary>
    public Dictionary<CurrencyType, long> Currencies { get; init; } = [];

    /// <summary>Amounts by card name or item id.</summary>
    public Dictionary<string, int> CardsAndItems { get; init; } = [];

    public string[] Crates { get; init; } = [];

    /// <summary>An offer whose contents are given for free; empty if there is none.</summary>
    public string StoreItem { get; init; } = "";

    /// <summary>Nothing is lost with a letter that holds nothing.</summary>
    public bool IsNotice => Currencies.Count == 0 && CardsAndItems.Count == 0 && Crates.Length == 0 && StoreItem.Length == 0;

    /// <summary>By currency type, up to Credits or the last type that it holds.</summary>
    public long[] ToAmounts() =>
    [
        .. Enumerable.Range(0, (int)Currencies.Keys.Append(CurrencyType.Unit).Max() + 1)
            .Select(currency => Currencies.GetValueOrDefault((CurrencyType)currency)),
    ];
}
