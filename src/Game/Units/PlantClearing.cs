namespace Ironvale.Game;

/// <summary>Lets the plants shrink that a vehicle, vessel or hero stands on, and those that would hide it from the camera.</summary>
internal sealed class PlantClearing : Behaviour
{
    /// <summary>As many as the shader knows.</summary>
    private const int MOST = 8;

    /// <summary>Metres from the unit towards the camera, as a tree covers what is behind it.</summary>
    private const float FORWARD = 1.6f;

    private static readonly List<PlantClearing> s_All = [];

    /// <summary>In the order of <see cref="s_All"/>; the shader stops at the first without a radius.</summary>
    private static readonly Vector4[] s_Places = new Vector4[MOST];

    private Unit? m_Unit;

    static PlantClearing() => Host.OnReset(static () =>
    {
        s_All.Clear();
        Array.Clear(s_Places);
    });

    /// <summary>After the unit's place on the screen is known.</summary>
    public override int Order => 210;

    protected override void WhenEnabled()
    {
        m_Unit = Get<Unit>();
        s_All.Add(this);
        Shader.SetGlobal("_Clearings", s_Places);
    }

    /// <summary>A frame is still drawn before the others update their places.</summary>
    protected override void WhenDisabled()
    {
        int index = s_All.IndexOf(this);
        if (!s_All.Remove(this) || index >= MOST)
            return;
        s_Places.AsSpan(index + 1).CopyTo(s_Places.AsSpan(index));
        s_Places[^1] = default;
    }

    protected override void AfterFrame()
    {
        int index = s_All.IndexOf(this);
        if (index >= MOST || m_Unit == null || BraskUtil.GetMainCamera() is not { } camera)
            return;
        Vector3 place = m_Unit.GetPosition() + m_Unit.GetDrawShift(), forward = Vector3.Normalize(camera.Transform.Forward with { Y = 0 });
        place -= forward * FORWARD;
        s_Places[index] = new Vector4(place.X, place.Z, m_Unit.GetDrawWidth() / 2, 0);
    }
}
