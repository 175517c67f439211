/*
 * Builds a temporary overlay for an image: an outer object masks with the target's sprite, and a
 * plain image filling it takes the animated colour. Initialization creates both, each step
 * recolours the inner one, and the end destroys them, so the target's own colour is only read.
 */
namespace Ironvale.Game;

/// <summary>Overlays an image with a colour, masked by its sprite.</summary>
public sealed class UIFlashAnimationHandler : UICustomAnimationHandler<UIColorAnimation, Image>
{
    private SceneObject? m_Flash;
    private Image? m_FlashImage;

    /// <summary>The parent of the overlay; null for the handler's own object.</summary>
    [Authored] public Transform? FlashParent { get; private set; }

    public void SetFlashParent(Transform? flashParent)
    {
        EndAnimation(true);
        FlashParent = flashParent;
    }

    protected override void InitializeCustomAnimation(UIColorAnimation animation, Image target)
    {
        m_Flash = World.CreateRect(Name + "_Flash", FlashParent.Exists() ? FlashParent : Transform);
        var place = (RectTransform)m_Flash.Transform;
        // The pivot is copied along with the position because the position places the pivot; a
        // different pivot would shift the overlay off the image.
        place.Pivot = target.Rect.Pivot;
        place.Position = target.Transform.Position;
        place.SizeDelta = target.Rect.Size;

        var shape = m_Flash.Add<Image>();
        shape.Sprite = target.Sprite;
        shape.Kind = target.Kind;
        shape.TouchTarget = false;
        var mask = m_Flash.Add<Mask>();
        mask.TakesShape = true;
        mask.ShowsImage = false;

        SceneObject plain = World.CreateRect("FlashImage", m_Flash.Transform);
        ((RectTransform)plain.Transform).Fill();
        m_FlashImage = plain.Add<Image>();
        m_FlashImage.TouchTarget = false;
    }

    /// <summary>
    /// The source curve is the blend weight here, unlike in UIColorAnimationHandler: 0 gives the
    /// target's colour, 1 the gradient's.
    /// </summary>
    protected override void AnimateValues(UIColorAnimation animation, Image target, float delta) => m_FlashImage?.Color =
        Color.Lerp(target.Color, animation.ColorGradient.Evaluate(delta), animation.SourceColorCurve.Evaluate(delta));

    protected override void OnAnimationEnd(bool interrupted)
    {
        m_FlashImage = null;
        // The inner image is a child of this object and goes with it.
        World.Destroy(m_Flash);
    }
}
