namespace Ironvale.Game;

/// <summary>The ground that a <see cref="FollowedFigure"/> hides or stands on, in any view.</summary>
internal readonly record struct FollowedArea(ViewArea Place, float Weight, float HidingCost);
