namespace Ironvale.Engine;

/// <summary>Clips drawing and pointer input to its rectangle, or to the shape of the image on the same object.</summary>
public sealed class Mask : Behaviour, IUiComponent
{
    /// <summary>Masks by the shape of the image's sprite, stretched over the rectangle.</summary>
    [Authored]
    public bool TakesShape { get; set; }

    /// <summary>Whether the mask image itself is drawn.</summary>
    [Authored]
    public bool ShowsImage { get; set; } = true;

    /// <summary>Shrinks the rectangle: left, bottom, right, top, in canvas units.</summary>
    [Authored]
    public Vector4 Padding { get; set; }

    internal Sprite? Shape => TakesShape ? Get<Image>()?.Sprite : null;

    protected internal override void WhenEnabled() => ((RectTransform)Transform).Mask = this;

    protected internal override void WhenDisabled() => ((RectTransform)Transform).Mask = null;
}
