namespace Ironvale.Engine;

/// <summary>Shows triangles that are made anew for each picture, always after all solid things.</summary>
public abstract class DynamicRenderer : Renderer
{
    /// <summary>Its first material, or else a soft light.</summary>
    private protected Material DrawMaterial => HasMaterials ? ActiveMaterials[0] : EffectMaterials.Glow;

    internal override void Collect(DrawList list) => list.Add(this);

    /// <summary>Adds its triangles to the <see cref="Batch"/>, in the world.</summary>
    internal abstract void Fill(in View view);
}
