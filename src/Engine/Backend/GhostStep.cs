namespace Ironvale.Engine;

/// <summary>The steps in which a see-through model is drawn, so that only what is nearest of it is seen.</summary>
internal enum GhostStep
{
    Depth,
    Surface,

    /// <summary>The edges of all faces, a little farther away: the faces hide all but those of the silhouette.</summary>
    Outline,
}
