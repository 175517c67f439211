namespace Ironvale.Rules;

/// <summary>A track on which one kind of action earns points, and points earn rewards.</summary>
[Sheet(JSON_NAME)]
public sealed class ProgressionComponent : EventComponent
{
    public const string JSON_NAME = "EventData_ProgressionComponent";

    [LinksTo<ProgressionComponent>] public string FwdToProgressionID = "";
    public AchievableType ProgressionTrigger;
    public string TriggerVar01 = "";
    public string TriggerVar02 = "";
    [SpriteName] public string PointsImage = "";
}
