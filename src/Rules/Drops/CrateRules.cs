namespace Ironvale.Rules;

/// <summary>How long crates take to open and what it costs not to wait.</summary>
public static class CrateRules
{
    private const int SECONDS_PER_MINUTE = 60;

    public static int GetUnlockSeconds(CargoShipmentContents crate) => crate.m_UnlockTimeMins * SECONDS_PER_MINUTE;

    /// <summary>The price of opening a crate whose unlock has this long to go; a closed one has its full time.</summary>
    public static int GetUnlockPrice(CargoShipmentContents crate, long secondsLeft)
    {
        int full = GetUnlockSeconds(crate);
        if (secondsLeft <= 0)
            return 0;
        return secondsLeft >= full ? crate.m_UnlockCostGems : (int)MathF.Ceiling((float)secondsLeft / full * crate.m_UnlockCostGems);
    }
}
