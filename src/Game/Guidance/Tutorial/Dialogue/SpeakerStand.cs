namespace Ironvale.Game;

/// <summary>One side of a conversation: loads its speaker's model, which steps into the light while it has the line.</summary>
public sealed class SpeakerStand : Behaviour
{
    private const string TALK = "Talk";
    private const float LISTENER_SCALE = .93f, LISTENER_BRIGHTNESS = .62f, EASE_SHARE = .3f;

    [Authored] private bool m_IsLeft;

    /// <summary>Holds the model.</summary>
    [Authored] private Transform m_Locator = null!;

    /// <summary>Where a new speaker comes in from, relative to the stand.</summary>
    [Authored] private Vector3 m_Entrance;

    private BundleAssetHandle<Template>? m_Bundle;
    private SceneObject? m_Model;
    private Material? m_Material;
    private string m_CoreID = "";
    private ConvoExpression m_Expression;
    private bool m_IsSpeaking;
    private float m_Prominence;

    /// <summary>Scales the speaker, who still stands on the same ground.</summary>
    public float Size { get; set; } = 1;

    /// <summary>The model of an unchanged speaker stays; an empty id clears the stand.</summary>
    public void LoadModel(string coreID, ConvoExpression expression, bool isSpeaking)
    {
        m_Expression = expression;
        m_IsSpeaking = isSpeaking;
        if (m_Bundle != null && coreID == m_CoreID)
        {
            SetExpression();
            return;
        }

        World.DestroyNow(m_Model);
        m_Bundle?.Unload();
        m_CoreID = coreID;
        m_Bundle = coreID.Length > 0 ? BeginLoad() : null;
    }

    /// <summary>Places the model once it has loaded.</summary>
    /// <param name="material">Replaces the model's own; null keeps them.</param>
    public void UpdateModel(Material? material)
    {
        if (m_Model.Exists() && material != m_Material)
            World.DestroyNow(m_Model);
        if (m_Model.Exists() || m_Bundle?.GetAsset() is not { } template)
            return;
        m_Material = material;
        m_Model = World.Copy(template, m_Locator);
        m_Model.SetLayer(Object.Layer);
        foreach (Renderer renderer in m_Model.GetAllBelow<Renderer>())
        {
            renderer.CastShadows = renderer.ReceiveShadows = false;
            if (material != null)
                renderer.SharedMaterial = material;
        }

        Enter();
        SetExpression();
    }

    /// <summary>The model stays loaded for the speaker's next line.</summary>
    public void Hide()
    {
        if (m_Model.Exists())
            m_Model.Active = false;
    }

    protected override void AfterFrame()
    {
        if (!m_Model.Exists() || !m_Model.Active)
            return;
        float share = Time.Ease(EASE_SHARE);
        m_Prominence = Maths.Lerp(m_Prominence, m_IsSpeaking ? 1 : 0, share);
        m_Locator.LocalPosition = Vector3.Lerp(m_Locator.LocalPosition, Vector3.Zero, share);
        m_Locator.LocalScale = new Vector3(Maths.Lerp(LISTENER_SCALE, 1, m_Prominence) * Size);
        float brightness = Maths.Lerp(LISTENER_BRIGHTNESS, 1, m_Prominence);
        m_Model.GetBelow<Renderer>()?.Material?.SetColor("_Color", new Color(brightness, brightness, brightness));
    }

    private static string TriggerOf(ConvoExpression expression) => "Tutorial" + expression;

    private BundleAssetHandle<Template> BeginLoad()
    {
        string bundle = "soldier/" + m_CoreID.ToLowerInvariant(), right = m_CoreID + "_ConvoRHS";
        return m_IsLeft
            ? BraskABM.Instance.LoadAssetAsync<Template>(bundle, m_CoreID + "_ConvoLHS", fallback: right)
            : BraskABM.Instance.LoadAssetAsync<Template>(bundle, right);
    }

    private void Enter()
    {
        m_Model!.Active = true;
        m_Locator.LocalPosition = m_Entrance;
        m_Prominence = m_IsSpeaking ? 1 : 0;
    }

    /// <summary>A speaker with a neutral face gestures along with the line.</summary>
    private void SetExpression()
    {
        if (!m_Model.Exists())
            return;
        if (!m_Model.Active)
            Enter();
        if (m_Model.GetBelow<Animator>() is not { } animator)
            return;
        foreach (ConvoExpression expression in Enum.GetValues<ConvoExpression>())
            animator.Reset(TriggerOf(expression));
        animator.Reset(TALK);
        animator.Set(m_IsSpeaking && m_Expression == ConvoExpression.Neutral ? TALK : TriggerOf(m_Expression));
    }
}
