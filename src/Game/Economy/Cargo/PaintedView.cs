namespace Ironvale.Game;

/// <summary>Shows a painting on the model of the same object, which lies around a stage.</summary>
public sealed class PaintedView : Behaviour
{
    [Authored] public Texture? Painting { get; private set; }

    protected override void WhenCreated()
    {
        var material = new Material("Brask/PaintedView");
        material.SetTexture("_MainTex", Painting);
        Get<SkinnedRenderer>()!.SharedMaterial = material;
    }
}
