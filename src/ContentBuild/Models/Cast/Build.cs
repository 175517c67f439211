namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>
/// The body of a squad in battles. Faces are small there, and hats hide what is below them, so silhouettes differ more than on cards. Where weapons
/// are in battles doesn't depend on it.
/// </summary>
/// <param name="Girth">1 is average, less is thin, more is stout.</param>
/// <param name="Tall">Extra length of the legs in metres.</param>
/// <param name="Shoulders">Factor of their breadth: more makes a giant, less a pear.</param>
/// <param name="Head">Factor of its size. Giants have small ones.</param>
/// <param name="Stoop">Degrees by which the upper body leans forwards.</param>
internal sealed record Build(float Girth, float Tall, float Shoulders = 1, float Head = 1, float Stoop = 0)
{
    public static Build Average { get; } = new(1, 0);
}
