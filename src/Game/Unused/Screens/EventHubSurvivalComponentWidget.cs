namespace Ironvale.Game;

/// <summary>Lists a survival track with its template's fixed content.</summary>
/// <remarks>Unused: no screen plays survival tracks, so the hub doesn't list them.</remarks>
public sealed class EventHubSurvivalComponentWidget : EventHubComponentWidget<SurvivalComponent>;
