namespace Ironvale.Rules;

/// <summary>A word that no name or message may contain; lower case.</summary>
[Sheet(JSON_NAME)]
public sealed class BannedWord : IDataDictItem<string>
{
    public const string JSON_NAME = "BannedWords_Nickname";

    public string ID = "";

    /// <summary>Other words that contain it by chance, separated by spaces; * stands for any ending: "shiitake*".</summary>
    public string Harmless = "";

    public string GetID() => ID;
}
