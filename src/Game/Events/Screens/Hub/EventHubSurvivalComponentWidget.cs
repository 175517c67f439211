namespace Ironvale.Game;

/// <summary>Lists a survival track with its template's fixed content; no screen plays it.</summary>
public sealed class EventHubSurvivalComponentWidget : EventHubComponentWidget<SurvivalComponent>;
