using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>How a status looks on a unit. It remembers what it has started, so each running status needs its own copy.</summary>
public sealed class FXStatusData : DataAsset
{
    public Template? m_OverheadFXPrefab;

    /// <summary>The overhead marker stays until the status ends.</summary>
    public bool m_OverheadFXPersistent;

    /// <summary>Shown while the status lasts.</summary>
    public Template? m_FXPrefab;

    public Template? m_OnStartFXPrefab;
    public Template? m_OnEndFXPrefab;
    public Material? m_ReplaceMaterial;

    /// <summary>An outline of the replaced model.</summary>
    public Material? m_RimMaterial;

    /// <summary>The tint of people and vehicles. Buildings keep their colours: a tinted one would look like a plan of itself.</summary>
    public ShaderHighlightColor m_ShaderHighlight;

    /// <summary>Whether guns lose their colours, because they can't fight as usual.</summary>
    public bool m_PalesGuns;

    /// <summary>The word beside the overhead marker when it appears.</summary>
    [TextKey] public string m_NameKey = "";

    /// <summary>Whether it is good for the unit.</summary>
    public bool m_Helps;

    public Template? m_NamePrefab;

    private bool m_ReplacesMaterial, m_IsPale;
    private FXInstance? m_OverheadFXInstance;
    private FXInstance? m_FXInstance;

    public void StartFX(Unit unit)
    {
        // An area spell reaches every piece of a wall, and a row of signs would hide the fight.
        if (BraskUtil.IsWall(unit))
            return;
        // Before what holds it appears, which keeps its colours
        TakeColors(unit);
        RefreshFX(unit);
        m_FXInstance ??= Spawn(m_FXPrefab, unit, autoLifetime: false);
        if (ShowSign(unit))
            StatusName.Show(m_NamePrefab, m_NameKey, m_Helps, unit);
        if (m_ShaderHighlight != ShaderHighlightColor.None && unit is not BuildingUnit)
            ShaderAnimationBehaviour.StartStatusHighlight(unit.Object, m_ShaderHighlight);
        ReplaceMaterials(unit);
    }

    public void RefreshFX(Unit unit) => Spawn(m_OnStartFXPrefab, unit, autoLifetime: true);

    public void StopFX(Unit unit)
    {
        Stop(ref m_FXInstance, kill: m_OnEndFXPrefab.Exists());
        Stop(ref m_OverheadFXInstance, kill: false);
        if (!unit.Exists())
            return;
        Spawn(m_OnEndFXPrefab, unit, autoLifetime: true);
        if (m_ShaderHighlight != ShaderHighlightColor.None && unit is not BuildingUnit)
            ShaderAnimationBehaviour.StopStatusHighlight(unit.Object, m_ShaderHighlight);
        ReturnColors(unit);
        RestoreMaterials(unit);
    }

    /// <returns>False if there is none, or if it would be no news.</returns>
    private bool ShowSign(Unit unit)
    {
        if (!m_OverheadFXPrefab.Exists())
            return false;
        if (!m_OverheadFXPersistent)
            return FXOverheadBehaviour.SpawnTemp(unit.Object, m_OverheadFXPrefab) != null;
        m_OverheadFXInstance ??= FXOverheadBehaviour.SpawnPersistant(unit.Object, m_OverheadFXPrefab);
        return m_OverheadFXInstance != null;
    }

    private static FXInstance? Spawn(Template? prefab, Unit unit, bool autoLifetime) =>
        FXManager.Spawn(prefab, unit.GetRootTransform(), child: true, autoLifetime, unit);

    private static void Stop(ref FXInstance? effect, bool kill)
    {
        if (effect?.IsValid() == true)
            effect.Stop(kill);
        effect = null;
    }

    private void TakeColors(Unit unit)
    {
        if (!m_PalesGuns || m_IsPale || unit is not BuildingUnit || !BraskUtil.IsDefence(unit))
            return;
        m_IsPale = true;
        ShaderAnimationBehaviour.StartPallor(unit.Object);
    }

    private void ReturnColors(Unit unit)
    {
        if (m_IsPale)
            ShaderAnimationBehaviour.EndPallor(unit.Object);
        m_IsPale = false;
    }

    private void ReplaceMaterials(Unit unit)
    {
        if (m_ReplacesMaterial || !m_ReplaceMaterial.Exists())
            return;
        m_ReplacesMaterial = true;
        ReplacedMaterials.Add(unit.Object, m_ReplaceMaterial, m_RimMaterial);
    }

    /// <summary>A dead unit is fading, and stays as it is.</summary>
    private void RestoreMaterials(Unit unit)
    {
        if (m_ReplacesMaterial && !unit.GetHealth().IsDead())
            ReplacedMaterials.Remove(unit.Object, m_ReplaceMaterial!);
        m_ReplacesMaterial = false;
    }
}
