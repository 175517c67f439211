namespace Ironvale.Game;

/// <summary>A surface of the scenery, in the right half of the master texture.</summary>
public sealed class EnvMaterialData : BaseMaterialData
{
    public const int MAX_ENV_MATS = 10;

    public void Apply(int row, Texture tex) => Write(2, row, MAX_ENV_MATS, tex);
}
