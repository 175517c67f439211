namespace Ironvale.Game.Island;

/// <summary>The water colours from the shore to the deep, in linear space.</summary>
public sealed class SeaData
{
    public float[] Shallow = [0, 0, 0], Middle = [0, 0, 0], Deep = [0, 0, 0];
}
