namespace Ironvale.Game;

/// <summary>Shows only its template. The hub has none for it, because no screen plays survival tracks.</summary>
public sealed class EventHubSurvivalComponentWidget : EventHubComponentWidget<SurvivalComponent>;
