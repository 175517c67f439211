namespace Ironvale.Game;

/// <summary>A surface of units and buildings, in the left half of the master texture.</summary>
public sealed class MaterialData : BaseMaterialData
{
    public void Apply(int row, int rowCount, Texture tex) => Write(0, row, rowCount, tex);
}
