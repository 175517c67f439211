namespace Ironvale.Game;

/// <summary>A corner of what is painted on a building's faces where it is broken.</summary>
/// <param name="Joint">As in the second uv of models: the joint, and what the face is made of.</param>
internal readonly record struct BreachCorner(Vector3 Place, Vector3 Normal, Color Color, float Glow, Vector2 Joint);
