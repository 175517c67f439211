/*
 * Needs the instance, the component and the amount to add; deserialization fails if one is
 * missing.
 */
namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.DEV_EVENT_ADD_PROGRESS_TO_USER"/>.</summary>
public class AddProgressToEventRequest
{
    public required string eventInstanceID;
    public required string progressionComponentID;
    public required long progressToAdd;
}
