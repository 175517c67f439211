/*
 * Names the phases that EventData.GetState and EventPoints.GetState report.
 */
namespace Ironvale.Rules;

public enum EventState
{
    Future,
    PrePhase,
    Active,
    PostPhase,
    Complete,
    Disabled,
    Undetermined,
}
