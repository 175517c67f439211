namespace Ironvale.Game;

/// <summary>
/// Where somebody on foot holds a weapon in battles. Shots start there and not at the muzzle of the model, so that looks never decide who is hit.
/// </summary>
public sealed class WeaponRig : Behaviour
{
    /// <summary>The joint that hits shake, which all models have at their feet.</summary>
    private const string FOOT = "bn_hit01";

    private Transform? m_Muzzle, m_DrawnMuzzle;

    /// <summary>Where the model had its muzzle in the last frame, from the unit. When a shot leaves, only the clips have moved it, and looks not yet.</summary>
    private Vector3? m_LastPlace;

    /// <summary>From the hips to the muzzle. Each hangs on the one before, and moves like the model's joint of its name.</summary>
    [Authored] private Part[] m_Parts = [];

    /// <summary>Call it once the unit has its model.</summary>
    public void Build(Animator animator)
    {
        m_Muzzle = animator.Transform.FindDeep(FOOT) ?? animator.Transform;
        foreach (Part part in m_Parts)
        {
            m_Muzzle = World.Create($"{part.m_Joint} of {nameof(WeaponRig)}", m_Muzzle).Transform;
            m_Muzzle.LocalPosition = part.m_Place;
            m_Muzzle.LocalRotation = part.m_Turn;
            animator.Follow(part.m_Joint, m_Muzzle);
        }

        m_DrawnMuzzle = animator.Transform.FindDeep(m_Parts[^1].m_Joint);
    }

    /// <summary>Returns where battles have a joint of the model, or null if that is where the model has it.</summary>
    public Transform? Find(string joint) => m_Parts[^1].m_Joint == joint ? m_Muzzle : null;

    /// <summary>Returns where the model has what happens at the given joint.</summary>
    public Vector3 GetDrawn(Transform joint) => joint != m_Muzzle || !m_DrawnMuzzle.Exists() ? joint.Position
        : m_LastPlace is { } place ? Transform.ToWorld(place) : m_DrawnMuzzle.Position;

    /// <summary>Call it when the model has its pose for this frame.</summary>
    public void Remember() => m_LastPlace = m_DrawnMuzzle.Exists() ? Transform.ToLocal(m_DrawnMuzzle.Position) : null;

    /// <summary>One joint, in metres and degrees from the one before.</summary>
    public sealed class Part
    {
        [Joint] public string m_Joint = "";
        public Vector3 m_Place;
        public Quaternion m_Turn = Quaternion.Identity;
    }
}
