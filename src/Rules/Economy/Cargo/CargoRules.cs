namespace Ironvale.Rules;

/// <summary>Which crate a battle awards, and the price of opening one instantly.</summary>
public static class CargoRules
{
    private static readonly CargoGrade[] s_BattleCycle = ReadCycle("BBSBBSBBGBSBBSBBGBST");

    /// <summary>The crate for the n-th three-star win with a free slot, counted from 0 per faction.</summary>
    public static CargoGrade GetBattleCrate(int cratesWon) => s_BattleCycle[cratesWon % s_BattleCycle.Length];

    /// <summary>The Diamond price for a locked crate.</summary>
    public static int GetUnlockPrice(CargoShipmentContents cargo) => cargo.m_UnlockCostGems;

    /// <summary>The Diamond price for a crate that is unlocking.</summary>
    public static int GetUnlockPrice(CargoShipmentContents cargo, double secondsLeft) =>
        secondsLeft <= 0 || cargo.m_UnlockTimeMins <= 0
            ? 0
            : (int)MathF.Ceiling((float)(secondsLeft / (cargo.m_UnlockTimeMins * 60.0)) * cargo.m_UnlockCostGems);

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
