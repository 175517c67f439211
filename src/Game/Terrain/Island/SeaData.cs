namespace Ironvale.Game.Island;

/// <summary>The colours of the water from the shore to the deep, as light (not as screen colours).</summary>
public sealed class SeaData
{
    public float[] Shallow = [0, 0, 0], Middle = [0, 0, 0], Deep = [0, 0, 0];
}
