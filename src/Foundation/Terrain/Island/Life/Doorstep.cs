namespace Ironvale.Game.Island;

/// <summary>Where people stand in front of a building.</summary>
/// <param name="Facing">The direction to the building.</param>
/// <param name="Beside">Room for a second one, if there is any.</param>
/// <param name="IsObscure">Whether nobody goes there, as they would be hidden or stand in somebody else.</param>
internal readonly record struct Doorstep(Vector2 Place, Vector2 Facing, Vector2? Beside, bool IsObscure);
