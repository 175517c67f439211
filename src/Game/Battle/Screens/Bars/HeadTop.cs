namespace Ironvale.Game.UI;

/// <summary>
/// Where a person's hat or a leader's pennant ends, as it is seen. The bar above it goes along when they dig in, jump or leap, but not with each nod.
/// </summary>
internal sealed class HeadTop
{
    /// <summary>Metres by which the head may sink before the bar follows.</summary>
    private const float SLACK = .12f;

    /// <summary>How far its far side is seen behind the top of a head or hat, as a fraction of half its width.</summary>
    private const float ROUNDNESS = .5f;

    /// <summary>Fractions of the remaining way up and down that are covered in 1/30 s: a bar that is late on its way up would cover the face.</summary>
    private const float RISING = .75f, SINKING = .25f;

    /// <summary>Metres by which the head may lean to a side before the bar follows: only blasts throw it farther.</summary>
    private const float BALANCE = .35f;

    private static readonly Vector3 s_Beside = new(GameView.Away.Y, 0, -GameView.Away.X);

    private readonly SkinnedRenderer m_Model;

    /// <summary>Of the head, and of a leader's pennant or else the head again.</summary>
    private readonly int m_Head, m_Pennant;

    /// <summary>Metres by which the figure's luggage is higher, before it is drawn larger.</summary>
    private readonly float m_Excess;
    private float? m_Height;

    private HeadTop(SkinnedRenderer model, int head, int pennant, float height)
    {
        (m_Model, m_Head, m_Pennant) = (model, head, pennant);

        // A new figure stands upright.
        float top = MathF.Max(model.GetPartBounds(head).Max.Y, model.GetPartBounds(pennant).Max.Y);
        m_Excess = MathF.Max(height - (top - model.Transform.Position.Y) / model.DrawScale, 0);
    }

    /// <summary>Whether the model still has this part: a ruin doesn't.</summary>
    private bool IsWhole => m_Model.Exists() && m_Model.Model is { } model && Math.Max(m_Head, m_Pennant) < model.Joints.Count;

    /// <summary>Returns null for buildings, and for vehicles, whose crew may have heads.</summary>
    public static HeadTop? Find(Unit unit)
    {
        if (!BraskUtil.IsHuman(unit))
            return null;
        foreach (SkinnedRenderer model in unit.Object.GetAllBelow<SkinnedRenderer>())
        {
            List<Transform> joints = [.. model.Joints];
            int head = joints.FindIndex(static joint => joint.Name == FigureHead.JOINT);
            int pennant = joints.FindIndex(static joint => joint.Name == FigurePennant.JOINT);
            if (head >= 0)
                return new HeadTop(model, head, pennant >= 0 ? pennant : head, unit.GetExtents().Y);
        }

        return null;
    }

    /// <summary>Call it when nobody looks, so that the next height is reached at once.</summary>
    public void Forget() => m_Height = null;

    /// <summary>Returns metres above a point on the ground over which the bar hangs.</summary>
    public float GetHeight(Vector3 foot)
    {
        if (!IsWhole)
            return m_Height ?? 0;
        float top = GetTop(m_Model.GetPartBounds(m_Head), foot);
        if (m_Pennant != m_Head)
            top = MathF.Max(top, GetTop(m_Model.GetPartBounds(m_Pennant), foot));
        float before = m_Height ?? top;
        m_Height = before + (Math.Clamp(before, top, top + SLACK) - before) * Time.Ease(top > before ? RISING : SINKING);
        return m_Height.Value;
    }

    /// <summary>Returns by how many metres a blow throws the head to the side, as it is seen.</summary>
    /// <param name="foot">Where the figure belongs.</param>
    public Vector3 GetLean(Vector3 foot)
    {
        if (!IsWhole || m_Model.Joints[m_Head] is not { } head || !head.Exists())
            return Vector3.Zero;
        float lean = Vector3.Dot(head.Position + m_Model.GetShift(head.Position) - foot, s_Beside);
        return s_Beside * (lean - Math.Clamp(lean, -BALANCE, BALANCE));
    }

    /// <summary>
    /// Returns where a part ends above the point on the ground. What is behind that seems higher, and what is before it lower, as when they bend forward
    /// to strike; and from above, one sees the far side of a round head.
    /// </summary>
    private float GetTop(Bounds part, Vector3 foot)
    {
        Vector3 middle = part.Center, half = part.Size / 2;
        Vector3 eye = Camera.Main is { } camera ? camera.Transform.Position - middle : GameView.TowardsCamera, ground = eye with { Y = 0 };
        float slope = eye.Y / ground.Length(), behind = Vector3.Dot(foot - middle, ground) / ground.Length();
        float round = new Vector2(half.Y, MathF.Min(half.X, half.Z) * ROUNDNESS * slope).Length();
        return middle.Y - foot.Y + round + behind * slope + m_Excess * m_Model.DrawScale;
    }
}
