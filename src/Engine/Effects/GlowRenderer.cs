namespace Ironvale.Engine;

/// <summary>Draws halos at the glow points of the model on the same object.</summary>
public sealed class GlowRenderer : DynamicRenderer
{
    private const float SIZE = 1.5f;

    /// <summary>How far halos are moved towards the camera, so that their lamps and the eaves above don't clip them.</summary>
    private const float PULL = .5f;

    /// <summary>The size of a lamp's halo. Those of panes are larger and fainter, so that one sees the pane itself.</summary>
    private const float LAMP = .46f;

    private SkinnedRenderer? m_Body;

    [Authored]
    public float Strength { get; set; } = .55f;

    public override Bounds Bounds => Body?.Bounds ?? new Bounds(Transform.Position, Transform.Position);

    private SkinnedRenderer? Body
    {
        get
        {
            if (!m_Body.Exists())
                m_Body = Get<SkinnedRenderer>();
            return m_Body;
        }
    }

    internal override void Fill(in View view)
    {
        if (Body is not { IsRunning: true, Model: { } model } body)
            return;
        EffectStamp stamp = Stamp;
        float scale = Transform.LossyScale.Y;
        for (int i = 0; i < model.Glows.Count; i++)
        {
            GlowPoint glow = model.Glows[i];
            Vector3 place = body.PlaceOf(glow.Position, glow.Joint);
            Vector3 way = Vector3.Normalize(view.Position - place);
            Vector3 right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, -way)) * (glow.Size * SIZE * scale / 2), up = Vector3.Cross(-way, right);
            float strength = Strength * MathF.Min(LAMP / glow.Size, 1);
            Quads.Add(place + way * (PULL * scale), right, up, new Color(glow.Colour.X, glow.Colour.Y, glow.Colour.Z, strength), stamp);
        }
    }
}
