namespace Ironvale.Game.UI;

/// <summary>Applies a colour of the current skin to the text or image on the same object.</summary>
public sealed class SkinInk : Behaviour
{
    private Ink m_Ink;

    [Authored]
    public Ink Ink
    {
        get => m_Ink;
        set
        {
            m_Ink = value;
            if (Object != null)
                Apply();
        }
    }

    protected override void WhenEnabled()
    {
        Skin.Changed += Apply;
        Apply();
    }

    protected override void WhenDisabled() => Skin.Changed -= Apply;

    private void Apply()
    {
        if (Get<Graphic>() is { } graphic)
            graphic.Color = Skin.Inks[m_Ink];
    }
}
