namespace Ironvale.Game;

/// <summary>
/// Throws a figure back before each blow, forward with it, and back with each shot, so that one sees from afar who strikes whom, and whatever is
/// hit away from the blow. It returns like a spring.
/// </summary>
internal sealed class FigureStrike(float stiffness = FigureStrike.STIFFNESS)
{
    /// <summary>Metres. Who stands too far from what it strikes leaps there before; see <see cref="FigureLeap"/>.</summary>
    private const float LUNGE = .62f, BACKSWING = -.26f, RECOIL = -.4f;

    /// <summary>The same of people who shoot. It adds to what <see cref="FigureBalance"/> does, and farther back they would seem to fall.</summary>
    private const float STAGGER = -.13f;

    /// <summary>The figure is farthest from its place after one part in this many of a second.</summary>
    private const float STIFFNESS = 13;

    private FigureSpring m_Spring = new(stiffness);

    /// <summary>Metres from the figure's place, on the ground.</summary>
    public Vector3 Shift => m_Spring.Place;

    /// <summary>Call it when a blow begins, and <see cref="Begin"/> when it lands.</summary>
    /// <param name="way">From the figure to its target.</param>
    public void DrawBack(Vector3 way) => Push(way, BACKSWING);

    /// <param name="way">From the figure to its target.</param>
    /// <param name="isBlow">False for a shot.</param>
    /// <param name="isPerson">Whether it has legs.</param>
    public void Begin(Vector3 way, bool isBlow, bool isPerson) => Push(way, isBlow ? LUNGE : isPerson ? STAGGER : RECOIL);

    /// <param name="way">Its height does not count.</param>
    /// <param name="reach">Metres to the farthest place.</param>
    public void Push(Vector3 way, float reach)
    {
        way.Y = 0;
        if (way.LengthSquared() > Core.Util.EPSILON)
            m_Spring.Push(Vector3.Normalize(way) * reach);
    }

    public void Update() => m_Spring.Update(Vector3.Zero);
}
