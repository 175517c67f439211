namespace Ironvale.Game.UI;

/// <summary>
/// Where a person's helmet or a leader's pennant ends. The bar above it goes along when they dig in or jump, but not with each nod.
/// </summary>
internal sealed class HeadTop
{
    /// <summary>Metres by which the head may rise or sink before the bar follows.</summary>
    private const float SLACK = .15f;

    /// <summary>Fraction of the remaining way that is covered in 1/30 s.</summary>
    private const float SPEED = .3f;

    /// <summary>Metres by which the head may lean to a side before the bar follows: only blasts throw it farther.</summary>
    private const float BALANCE = .35f;

    private static readonly Vector3 s_Beside = new(GameView.Away.Y, 0, -GameView.Away.X);

    private readonly SkinnedRenderer m_Model;
    private readonly int m_Joint;
    private readonly Transform? m_Head;

    /// <summary>Metres by which the figure's luggage is higher, before it is drawn larger.</summary>
    private readonly float m_Excess;
    private float? m_Height;

    private HeadTop(SkinnedRenderer model, int joint, Transform? head, float excess)
    {
        m_Model = model;
        m_Joint = joint;
        m_Head = head;
        m_Excess = excess;
    }

    /// <summary>Whether the model still has this part: a ruin doesn't.</summary>
    private bool IsWhole => m_Model.Exists() && m_Model.Model is { } model && m_Joint < model.Joints.Count;

    /// <summary>Returns null for buildings, and for vehicles, whose crew may have heads.</summary>
    public static HeadTop? Find(Unit unit)
    {
        if (!BraskUtil.IsHuman(unit))
            return null;
        foreach (SkinnedRenderer model in unit.Object.GetAllBelow<SkinnedRenderer>())
        {
            List<Transform> joints = [.. model.Joints];
            int pennant = joints.FindIndex(static joint => joint.Name == FigurePennant.JOINT);
            int joint = pennant >= 0 ? pennant : joints.FindIndex(static joint => joint.Name == FigureHead.JOINT);
            if (joint >= 0)
                return new HeadTop(model, joint, joints.Find(static joint => joint.Name == FigureHead.JOINT), GetExcess(model, joint, unit.GetExtents().Y));
        }

        return null;
    }

    /// <summary>Call it when nobody looks, so that the next height is reached at once.</summary>
    public void Forget() => m_Height = null;

    /// <summary>Returns metres above a point on the ground.</summary>
    public float GetHeight(Vector3 foot)
    {
        if (!IsWhole)
            return m_Height ?? 0;
        Bounds part = m_Model.GetPartBounds(m_Joint);
        Vector3 tip = part.Center with { Y = part.Max.Y + m_Excess * m_Model.DrawScale };
        float top = tip.Y - foot.Y + GetRise(tip, foot + m_Model.DrawShift), before = m_Height ?? top;
        m_Height = before + (Math.Clamp(before, top - SLACK, top + SLACK) - before) * Time.Ease(SPEED);
        return m_Height.Value;
    }

    /// <summary>Returns by how many metres a blow throws the head to the side, as it is seen.</summary>
    /// <param name="foot">Where the figure belongs.</param>
    public Vector3 GetLean(Vector3 foot)
    {
        if (!IsWhole || !m_Head.Exists())
            return Vector3.Zero;
        float lean = Vector3.Dot(m_Head.Position + m_Model.GetShift(m_Head.Position) - foot, s_Beside);
        return s_Beside * (lean - Math.Clamp(lean, -BALANCE, BALANCE));
    }

    /// <summary>A new figure stands upright.</summary>
    private static float GetExcess(SkinnedRenderer model, int joint, float height) =>
        MathF.Max(height - (model.GetPartBounds(joint).Max.Y - model.Transform.Position.Y) / model.DrawScale, 0);

    /// <summary>Returns by how many metres a place behind the figure seems higher, or one before it lower, as when they bend forward to strike.</summary>
    private static float GetRise(Vector3 place, Vector3 foot)
    {
        Vector3 eye = Camera.Main is { } camera ? camera.Transform.Position - place : GameView.TowardsCamera, ground = eye with { Y = 0 };
        return Vector3.Dot(foot - place, ground) * eye.Y / ground.LengthSquared();
    }
}
