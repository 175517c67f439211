namespace Ironvale.Game;

/// <summary>The texts and banners that all views of an alliance share, and the checks for text that players type.</summary>
public static class AllianceTexts
{
    public static string GetFaction(Faction faction) =>
        LocUtil.Localize(faction == Faction.Brask ? "text_Faction_IRONVALE" : "text_Faction_SKARN");

    public static string GetVisibility(bool isPrivate) =>
        LocUtil.Localize(isPrivate ? "Text_Alliance_Private_Label" : "Text_Alliance_Public_Label");

    public static string GetTitle(PlayerWallet.Rank rank) => LocUtil.Localize(rank switch
    {
        PlayerWallet.Rank.Soldier => "Text_ALLIANCE_Rank1",
        PlayerWallet.Rank.Officer => "Text_ALLIANCE_Rank2",
        PlayerWallet.Rank.Leader => "Text_ALLIANCE_Rank4",
        _ => "Text_ALLIANCE_Rank0",
    });

    /// <summary>Any other number means Ironvale.</summary>
    public static Faction ToFaction(int serverNumber) => serverNumber == 1 ? Faction.Skarn : Faction.Brask;

    /// <returns>False for an unknown banner, which leaves the image unchanged.</returns>
    public static bool ShowBanner(Image image, int banner)
    {
        if (banner is < 0 or >= AllianceBanners.COUNT)
            return false;
        image.Sprite = SpriteLoader.GetNamedImage($"Icon_Alliance_{banner:00}");
        return true;
    }

    public static bool HasReservedCharacter(string text) => text.AsSpan().ContainsAny('/', '"', '\\');

    public static bool HasBannedWord(string text) => DBManager.Tables.BannedWords.ContainsBannedWord(text);

    /// <summary>A filter for input fields. Most emoji arrive as two surrogates, some with invisible joiners and selectors.</summary>
    public static char OnValidateInput(string text, int index, char typed) =>
        char.IsSymbol(typed) || char.IsSurrogate(typed) || typed is '\u200D' or '\uFE0F' ? '\0' : typed;
}
