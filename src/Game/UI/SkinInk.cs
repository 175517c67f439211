namespace Ironvale.Game.UI;

/// <summary>Gives the text or picture beside it the colour of the present skin.</summary>
public sealed class SkinInk : Behaviour
{
    [Authored]
    public Ink Ink { get; set; }

    protected override void WhenEnabled()
    {
        Skin.Changed += Apply;
        Apply();
    }

    protected override void WhenDisabled() => Skin.Changed -= Apply;

    private void Apply()
    {
        if (Get<Graphic>() is { } graphic)
            graphic.Color = Skin.Inks[Ink];
    }
}
