namespace Ironvale.Game.UI;

/// <summary>Gives the text or picture beside it the colour of the present skin.</summary>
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
