using System.Runtime.InteropServices;

namespace Ironvale.Game.Island;

/// <summary>A piece of scenery that units cannot enter, and in or behind which none should be drawn.</summary>
internal sealed class SolidScenery : Behaviour
{
    private static readonly List<SolidScenery> s_All = [];

    static SolidScenery() => Host.OnReset(s_All.Clear);

    public static ReadOnlySpan<SolidScenery> All => CollectionsMarshal.AsSpan(s_All);

    /// <summary>As wide as the ground that it takes, and as high as its model.</summary>
    public Bounds Bounds { get; private set; }

    public static void Add(SceneObject scenery, Vector3 size)
    {
        Transform place = scenery.Transform;
        Vector3 right = Vector3.Abs(place.Right * size.X), forward = Vector3.Abs(place.Forward * size.Z), half = (right + forward) / 2;
        float height = scenery.GetBelow<Renderer>()?.Bounds.Max.Y - place.Position.Y ?? size.Y;
        scenery.Add<SolidScenery>().Bounds = new Bounds(place.Position - half with { Y = 0 }, place.Position + half with { Y = height });
    }

    protected override void WhenEnabled() => s_All.Add(this);

    protected override void WhenDisabled() => s_All.Remove(this);
}
