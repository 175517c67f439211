/*
 * Builds a translucent copy of a unit's model, or several under a common parent for a squad, and
 * switches it between its own tint and a blocked look. Instantiate creates the copy and collects
 * its materials, colours, animators and range circle; RestoreColor and InvalidColor then work on
 * what was collected, and change nothing while there is none. An instance holds one marker at a
 * time, so Destroy must come before the next Instantiate, which otherwise logs an error and
 * returns null.
 */
namespace Ironvale.Game;

/// <summary>The see-through copy of a squad that marks the drop point while a card is aimed.</summary>
public sealed class UnitPlacementMarker
{
    private const string ALPHA_SHADER = "Brask/Standard/AlphaBlend";

    /// <summary>Any fainter, and small figures cannot be made out on the lit deploy zone.</summary>
    private const float ALPHA = .7f;

    private static readonly int s_InvalidPlacementBool = NameId.Of("InvalidPlacement");
    private static readonly int s_Color = Shader.Property("_Color");

    /// <summary>
    /// Runs parallel to m_SpawnMarkerColors: entry i there is the tint that RestoreColor gives back
    /// to material i, so both lists must grow and be cleared together.
    /// </summary>
    private readonly List<Material> m_SpawnMarkersMats = [];
    private readonly List<Color> m_SpawnMarkerColors = [];
    private readonly List<Animator> m_Animators = [];
    private Transform? m_SpawnMarker;
    private Transform? m_MotionRoot;
    private Shader? m_AlphaShader;
    private WeaponRangeBehaviour? m_Range;

    public static Color BlockedColor => BraskColorManager.Get()!.GetColor(BraskColorManager.BraskColors.DeployBlockedText);

    /// <summary>
    /// Also null when the marker's object was destroyed elsewhere, since HasInstance tests whether
    /// it still exists, not just the reference.
    /// </summary>
    public Transform? GetTransform() => HasInstance() ? m_SpawnMarker : null;

    public Transform? GetMotionRoot() => HasInstance() ? m_MotionRoot : null;

    public bool HasInstance() => m_SpawnMarker.Exists();

    /// <summary>Returns null when the unit's model is not loaded. All ranks of a unit share one model.</summary>
    public Transform? Instantiate(int unitID, int rank, int instances, Vector3 position, Template? weaponRangePrefab, float weaponRange)
    {
        if (HasInstance())
        {
            Log.Error("UnitPlacementMarker.Instantiate() Already has a marker instance, call Destroy() before instantiating another one");
            return null;
        }

        if (UnitLoader.Get()?.GetModelPrefab(unitID) is not { } model)
            return null;
        SceneObject marker = instances > 1 ? CreateSquad(model, unitID, instances, position) : CreateModel(model, position);
        m_SpawnMarker = marker.Transform;
        // For a squad the common parent stands in for the motion root, so a label that follows it
        // is placed by the squad's point and not by one figure.
        m_MotionRoot = instances > 1 ? marker.Transform : BraskUtil.GetMotionRoot(marker.Transform);
        marker.Add<ShadowCaster>();
        FigureLook.Imitate(UnitLoader.Get()!.GetUnitPrefab(unitID), marker);
        MakeSeeThrough(marker);
        CollectAnimators(marker);
        m_Range = weaponRangePrefab != null ? ShowRange(marker, unitID, weaponRangePrefab, weaponRange) : null;
        return m_SpawnMarker;
    }

    public void Destroy()
    {
        World.Destroy(m_SpawnMarker?.Object);
        m_SpawnMarker = m_MotionRoot = null;
        m_Range = null;
        m_SpawnMarkersMats.Clear();
        m_SpawnMarkerColors.Clear();
        m_Animators.Clear();
    }

    public void RestoreColor()
    {
        for (int i = 0; i < m_SpawnMarkersMats.Count; i++)
            m_SpawnMarkersMats[i].SetColor(s_Color, m_SpawnMarkerColors[i]);
        SetInvalid(false);
    }

    public void InvalidColor()
    {
        // Overwrites the tints instead of mixing with them; the copies in m_SpawnMarkerColors are
        // what makes this reversible.
        SetColor(BlockedColor.WithAlpha(ALPHA));
        SetInvalid(true);
    }

    public void SetColor(Color color)
    {
        foreach (Material material in m_SpawnMarkersMats)
            material.SetColor(s_Color, color);
    }

    private static SceneObject CreateModel(Template model, Vector3 position, Transform? parent = null) =>
        World.Copy(model, position, Maths.Euler(0, 180, 0), parent);

    private static SceneObject CreateSquad(Template model, int unitID, int instances, Vector3 position)
    {
        SceneObject squad = World.Create("Squad");
        squad.Transform.Position = position;
        for (int i = 0; i < instances; i++)
            CreateModel(model, position + UnitFormation.GetSquadOffset(unitID, instances, i), squad.Transform);
        return squad;
    }

    private static WeaponRangeBehaviour ShowRange(SceneObject marker, int unitID, Template circle, float weaponRange)
    {
        // Models have no collider; the hit box belongs to the unit's battle template.
        float radius = UnitLoader.Get()!.GetExtents(unitID).X;
        WeaponRangeBehaviour range = marker.Add<WeaponRangeBehaviour>();
        range.m_RangeCirclePrefab = circle;
        range.ShowRangeUnit(weaponRange, radius, marker.Transform);
        return range;
    }

    private void MakeSeeThrough(SceneObject marker)
    {
        m_AlphaShader ??= Shader.Find(ALPHA_SHADER);
        foreach (Material material in Util.GetMaterials(marker, unskinned: true, skinned: true))
        {
            // Read before the shader changes and written back after it, so the tint doesn't depend
            // on what the new shader starts with. The stored colour already has the lowered alpha,
            // so RestoreColor brings back a see-through figure, not a solid one.
            Color color = material.GetColor(s_Color).WithAlpha(ALPHA);
            // If the shader isn't found, the material keeps its own.
            material.Shader = m_AlphaShader ?? material.Shader;
            material.SetColor(s_Color, color);
            m_SpawnMarkersMats.Add(material);
            m_SpawnMarkerColors.Add(color);
        }
    }

    /// <summary>Either all animators can show a refused spot, or none is asked to.</summary>
    private void CollectAnimators(SceneObject marker)
    {
        m_Animators.AddRange(marker.GetAllBelow<Animator>());
        // One animator without the parameter empties the list: if one of three figures lacks it,
        // SetInvalid reaches none of them, and the range circle still reacts if there is one.
        if (!m_Animators.TrueForAll(static animator => animator.Parameters.Any(static parameter => parameter.Hash == s_InvalidPlacementBool)))
            m_Animators.Clear();
        SetInvalid(false);
    }

    private void SetInvalid(bool invalid)
    {
        foreach (Animator animator in m_Animators)
            animator.SetBool(s_InvalidPlacementBool, invalid);
        m_Range?.SetBlocked(invalid);
    }
}
