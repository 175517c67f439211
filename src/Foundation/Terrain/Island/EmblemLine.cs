namespace Ironvale.Game.Island;

/// <summary>A smooth line of an emblem. A single point makes a disc; lines of two points make corners.</summary>
public sealed class EmblemLine
{
    public float Width;

    /// <summary>x and z of each point, in metres from the middle of the floor as the player sees it: z is up on the screen.</summary>
    public float[] Points = [];
}
