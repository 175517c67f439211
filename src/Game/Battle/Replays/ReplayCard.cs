namespace Ironvale.Game.UI;

/// <summary>One of the attacker's cards in a replay: grey until it is first played, and lit for a moment each time.</summary>
public sealed class ReplayCard : Behaviour
{
    private const float LIT_SECONDS = 1.5f, GROWTH = .2f;

    private float m_Light;

    [Authored] private Image m_Portrait = null!;
    [Authored] private Group m_Frame = null!;

    public void Initialize(CardData card)
    {
        m_Portrait.Sprite = SpriteLoader.GetImage(card.m_CoreID);
        Util.SetGreyscale(m_Portrait, grey: true);
        m_Frame.Alpha = 0;
    }

    public void Play()
    {
        Util.SetGreyscale(m_Portrait, grey: false);
        m_Light = 1;
    }

    protected override void EachFrame()
    {
        if (m_Light <= 0)
            return;
        m_Light = MathF.Max(0, m_Light - Time.RealStep / LIT_SECONDS);
        m_Frame.Alpha = m_Light;
        Transform.LocalScale = new Vector3(1 + GROWTH * m_Light);
    }
}
