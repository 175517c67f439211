namespace Ironvale.Engine;

/// <summary>Shows only what lies inside its rectangle, or inside the shape of the image beside it. Touches end there, too.</summary>
public sealed class Mask : Behaviour, IUiComponent
{
    /// <summary>Takes the shape of the image's sprite, stretched over the rectangle.</summary>
    [Authored]
    public bool TakesShape { get; set; }

    /// <summary>Whether the image itself is seen.</summary>
    [Authored]
    public bool ShowsImage { get; set; } = true;

    /// <summary>Shrinks the rectangle: left, bottom, right, top, in canvas units.</summary>
    [Authored]
    public Vector4 Padding { get; set; }

    internal Sprite? Shape => TakesShape ? Get<Image>()?.Sprite : null;

    protected internal override void WhenEnabled() => ((RectTransform)Transform).Mask = this;

    protected internal override void WhenDisabled() => ((RectTransform)Transform).Mask = null;
}
