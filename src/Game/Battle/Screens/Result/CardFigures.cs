/*
 * Fills in the figures on a portrait that SetUpUnits has just copied, taking rarity and level from
 * the unit's data row and rank from the unit itself.
 */
namespace Ironvale.Game.UI;

/// <summary>Adds rarity, level and rank to a unit's portrait.</summary>
public sealed class CardFigures : Behaviour
{
    [Authored] private CardRarity m_Rarity = null!;
    [Authored] private Text m_LevelText = null!;
    [Authored] private Image m_RankImage = null!;

    public void Show(RosterUnit unit)
    {
        SoldierData row = unit.GetData();
        m_Rarity.Show(row.m_Rarity);
        m_LevelText.Value = $"{row.m_Level}";
        CardLook.ShowRank(m_RankImage, unit.GetRank());
    }
}
