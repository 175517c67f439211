namespace Ironvale.Rules;

/// <summary>What founding and renaming an alliance cost, in Diamonds.</summary>
public static class AlliancePrices
{
    public static int GetAllianceCreateCost(this DesignTables tables) => tables.AllianceSettings.Get("AllianceCreate_Cost")?.m_Value ?? 0;

    public static int GetAllianceRenameCost(this DesignTables tables) => tables.GetAllianceCreateCost() / 2;
}
