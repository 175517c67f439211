/*
 * Extends an event component with values worked out on demand from its event's row, the localized
 * texts, the image loader and the server's clock. Start and end times are offsets from the start
 * of the event, so they move along when the event gets new dates. Nothing is cached here, and two
 * reads may differ as time passes.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The times, state, texts and images of an event's tracks, on the server's clock and the game's current tables.</summary>
public static class EventComponents
{
    extension(EventComponent component)
    {
        public string LocalizedTitle => LocUtil.Localize(component.TitleLoc);

        public string LocalizedInfoTooltip => LocUtil.Localize(component.InfoTooltipLoc);

        /// <summary>The screen that shows this kind of track.</summary>
        public ScreenType ScreenType => component is SurvivalComponent ? ScreenType.EventSurvival : ScreenType.EventProgression;

        public string GetLocalizedDescription() => LocUtil.Localize(component.DescriptionLoc, DescriptionArgsOf(component));

        public string GetLocalizedFullDescription() => LocUtil.Localize(component.FullDescriptionLoc, DescriptionArgsOf(component));

        public Sprite? GetMainImage() => EventSpriteLoader.GetProgressionMainImageSprite(component.ID);

        public Sprite? GetPointsImage() => EventSpriteLoader.GetProgressionPointsImageSprite(component.ID);

        public EventData? GetEventData() => EventDataDB.Get(component.EventID);

        public string GetEventInstanceID() => component.GetEventData()?.InstanceID ?? "";

        // An event that starts on Monday 00:00 with a StartTimeSpan of one day gives a track that
        // starts on Tuesday 00:00.
        public DateTime GetStartTime() => EventStartOf(component) + component.StartTimeSpan;

        public DateTime GetEndTime() => EventStartOf(component) + component.EndTimeSpan;

        // Negative once the track has started.
        public TimeSpan GetTimeToStart() => component.GetStartTime() - ServerTime.UtcNow;

        public TimeSpan GetTimeToEnd() => component.GetEndTime() - ServerTime.UtcNow;

        public bool IsActive() => component.GetState() == EventState.Active;

        // False when the event's row is missing, because the comparison with true turns null into
        // false.
        public bool IsLinkedEventActiveOrInPreOrPostPhase() => component.GetEventData()?.IsActiveOrInPreOrPostPhase(ServerTime.UtcNow) == true;

        public EventState GetState()
        {
            string kind = component is ProgressionComponent ? nameof(ProgressionComponent) : nameof(EventComponent);
            // A missing event is only logged; the state is still computed below.
            if (component.GetEventData() == null)
                Log.Warning($"{kind} cannot find EventData with ID {component.EventID}");
            return EventPoints.GetState(DBManager.Tables, component, ServerTime.UtcNow);
        }
    }

    /// <summary>
    /// Only progression components supply arguments; other kinds, and a null result, give an empty
    /// array.
    /// </summary>
    private static object?[] DescriptionArgsOf(EventComponent component) => [.. (component as ProgressionComponent)?.GetDescriptionArgs() ?? []];

    /// <summary>
    /// Without an event row the offsets count from ServerTime.Epoch, so the time getters still
    /// return a value.
    /// </summary>
    private static DateTime EventStartOf(EventComponent component) => component.GetEventData()?.StartDateTime ?? ServerTime.Epoch;
}
