namespace Ironvale.Engine;

/// <summary>Draws geometry that is rebuilt every frame, after all opaque objects.</summary>
public abstract class DynamicRenderer : Renderer
{
    /// <summary>The texture it is drawn with when it has no material.</summary>
    [Authored]
    public EffectStyle Style { get; set; }

    /// <summary>What its triangles are drawn with.</summary>
    internal Material Paint => Stamp.Material;

    private protected EffectStamp Stamp => HasMaterials ? new EffectStamp(ActiveMaterials[0]) : EffectMaterials.Get(Style);

    internal override void Collect(DrawList list) => list.Add(this);

    /// <summary>Adds its world-space triangles to the <see cref="Batch"/>.</summary>
    internal abstract void Fill(in View view);
}
