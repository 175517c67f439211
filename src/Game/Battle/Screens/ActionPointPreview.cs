namespace Ironvale.Game.UI;

/// <summary>Hatches the part of the action-point gauge that the selected card would cost.</summary>
public sealed class ActionPointPreview : Behaviour
{
    private int m_ShownCost = -1;

    /// <summary>Lies along the gauge, which fills from its left end.</summary>
    [Authored] private RectTransform m_Hatch = null!;

    [Authored] private SceneObject m_CostPlate = null!;
    [Authored] private Text m_CostText = null!;

    protected override void AfterFrame()
    {
        int cost = (APBasePanel.GetSelectedPanel() as UnitSpawningPanel)?.GetUnitData()?.m_CostAP ?? 0;
        if (cost != m_ShownCost)
        {
            m_ShownCost = cost;
            m_Hatch.Object.Active = m_CostPlate.Active = cost > 0;
            m_CostText.Value = $"−{cost}";
        }

        if (cost == 0 || ActionPoints.Get() is not { } points)
            return;
        float owned = points.GetActionPoints(), max = points.GetMaxActionPoints();
        m_Hatch.AnchorMin = new Vector2(Maths.Clamp01((owned - cost) / max), 0);
        m_Hatch.AnchorMax = new Vector2(Maths.Clamp01(owned / max), 1);
    }
}
