namespace Ironvale.Game;

/// <summary>The localized texts of a PvE battle.</summary>
public static class PveMapTexts
{
    public static string GetTextName(this PveMapData map) => LocUtil.Localize(map.m_TextName);

    public static string GetTextDescription(this PveMapData map) => LocUtil.Localize(map.m_TextDescription);
}
