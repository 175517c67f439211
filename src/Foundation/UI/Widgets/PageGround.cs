namespace Ironvale.Game.UI;

/// <summary>Shows the current side's harbour in the image on the same object.</summary>
public sealed class PageGround : Behaviour
{
    /// <summary>A page that shows another part of the harbour; empty for the quay.</summary>
    [Authored] public string Place { get; private set; } = "";

    protected override void WhenEnabled()
    {
        Skin.Changed += Apply;
        Apply();
    }

    protected override void WhenDisabled() => Skin.Changed -= Apply;

    private void Apply()
    {
        if (Resources.Find<Sprite>($"Page_{Place}{Sprites.Skin}") is { } harbour)
            Get<Image>()!.Sprite = harbour;
    }
}
