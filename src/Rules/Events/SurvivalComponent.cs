namespace Ironvale.Rules;

/// <summary>A small map of nodes that is played in attempts with a few lives.</summary>
[Sheet(JSON_NAME)]
public sealed class SurvivalComponent : EventComponent
{
    public const string JSON_NAME = "EventData_SurvivalComponent";

    public string GraphAssetName = "";
    public int AttempsPerPeriod;
    public int AttemptResetPeriod;
    public int AttemptResetCurrencyCost;
    public CurrencyType AttemptResetCurrencyType = CurrencyType.None;
    public int LivesPerAttempt;
}
