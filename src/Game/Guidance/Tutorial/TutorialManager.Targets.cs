namespace Ironvale.Game;

/// <summary>The registry of UI elements that steps point at.</summary>
public sealed partial class TutorialManager
{
    private readonly Dictionary<TutorialButton, RectTransform> m_Targets = [];

    /// <param name="button">The kind of target.</param>
    /// <param name="target">Its rectangle.</param>
    /// <param name="force">Replaces another live target, which is an error otherwise.</param>
    public void RegisterTarget(TutorialButton button, RectTransform target, bool force = false)
    {
        if (!force && GetTarget(button) is { } known && known != target)
            Log.Error($"TutorialDB.RegisterButton() Trying to register {target.Name} of type {button} but {known.Name} is already registered");
        else
            m_Targets[button] = target;
    }

    /// <summary>Registers the target unless there is a live one already.</summary>
    public void TryRegisterTarget(TutorialButton button, RectTransform target)
    {
        if (GetTarget(button) == null)
            m_Targets[button] = target;
    }

    public RectTransform? GetTarget(TutorialButton button)
    {
        RectTransform? target = button == TutorialButton.Back ? UI.BackKeyBinding.FindHighest()?.Rect : m_Targets.GetValueOrDefault(button);
        return target.Exists() ? target : null;
    }

    /// <summary>True if the target is on screen and, if it is a control, usable.</summary>
    public bool IsTargetShown(TutorialButton button) => GetTarget(button) is { Object.ActiveInTree: true } target && target.Get<Control>()?.IsUsable != false;

    public void ClearButtons() => m_Targets.Clear();
}
