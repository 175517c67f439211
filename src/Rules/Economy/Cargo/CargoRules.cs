namespace Ironvale.Rules;

/// <summary>Which crate a battle awards, and the price of opening one instantly.</summary>
public static class CargoRules
{
    private static readonly CargoGrade[] s_BattleCycle = ReadCycle("BBSBBSBBGBSBBSBBGBST");

    /// <summary>The crate for the n-th three-star win with a free slot, counted from 0 per faction.</summary>
    public static CargoGrade GetBattleCrate(int cratesWon) => s_BattleCycle[cratesWon % s_BattleCycle.Length];

    /// <summary>The Diamond price for a locked crate.</summary>
    public static int GetUnlockPrice(CargoShipmentContents cargo) => cargo.m_UnlockCostGems;

    /// <summary>The Diamond price for a crate that is unlocking, never more than for a locked one.</summary>
    public static int GetUnlockPrice(CargoShipmentContents cargo, float secondsLeft) =>
        secondsLeft <= 0 || GetUnlockSeconds(cargo) <= 0
            ? 0
            : (int)MathF.Ceiling(MathF.Min(secondsLeft / GetUnlockSeconds(cargo), 1) * cargo.m_UnlockCostGems);

    /// <summary>The time from the start of the unlocking until the crate opens for free.</summary>
    public static int GetUnlockSeconds(CargoShipmentContents cargo) =>
        (cargo.m_CoreID == nameof(CargoGrade.Victory) ? cargo.m_ReadyCooldownMins : cargo.m_UnlockTimeMins) * 60;

    private static CargoGrade[] ReadCycle(string letters) =>
    [
        .. letters.Select(letter => letter switch
        {
            'B' => CargoGrade.Bronze,
            'S' => CargoGrade.Silver,
            'G' => CargoGrade.Gold,
            _ => CargoGrade.Titanium,
        }),
    ];
}
