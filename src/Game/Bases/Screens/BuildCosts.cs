using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows the cost of a building or upgrade in Oil, Intel or both. Unaffordable prices are red and marked.</summary>
public sealed class BuildCosts : Behaviour
{
    private BuildingData? m_Row;

    [Authored] public Text? OilCostText { get; private set; }
    [Authored] public SceneObject? OilCostPanel { get; private set; }
    [Authored] public Text? IntelCostText { get; private set; }
    [Authored] public SceneObject? IntelCostPanel { get; private set; }

    public void Initialize(BuildingData row)
    {
        m_Row = row;
        IntelCostPanel!.Active = row.m_CostResourceIntel >= 1;
        OilCostPanel!.Active = row.m_CostResourceOil >= 1 || !IntelCostPanel.Active;
        Refresh();
    }

    /// <summary>Balances can change while a screen is open.</summary>
    /// <returns>Whether the player can afford everything.</returns>
    public bool Refresh()
    {
        if (m_Row == null)
            return false;
        bool canAffordOil = Prices.Write(OilCostText, CurrencyType.Oil, m_Row.m_CostResourceOil);
        bool canAffordIntel = Prices.Write(IntelCostText, CurrencyType.Gold, m_Row.m_CostResourceIntel);
        return canAffordOil && canAffordIntel;
    }
}
