/*
 * Owns the selection of a group of toggle buttons. A player's click arrives in OnClick, which
 * selects the button and then raises the event; code that calls SelectButton directly changes the
 * selection without raising it. On start the current or default selection is applied to the
 * buttons.
 */
namespace Ironvale.Game.UI;

/// <summary>Ensures that exactly one button of a group is selected.</summary>
public sealed class ToggleButtonList : Behaviour
{
    /// <summary>
    /// Null until the first selection, so an index chosen before the start wins over the default in
    /// WhenStarted.
    /// </summary>
    private int? m_SelectedIndex;

    /// <summary>Raised when the player selects another button.</summary>
    public event Action<int>? OnClickDelegate;

    [Authored] public ToggleButton?[] ButtonList { get; private set; } = [];
    [Authored] public int DefaultSelectedIndex { get; private set; }

    public int GetSelectedIndex() => m_SelectedIndex ?? DefaultSelectedIndex;

    /// <summary>Returns -1 for a button that is not in the list.</summary>
    public int GetToggleButtonIndex(ToggleButton? button) => button == null ? -1 : Array.IndexOf(ButtonList, button);

    /// <summary>-1 deselects all.</summary>
    public void SelectButton(int index)
    {
        // Only the upper bound is checked, because -1 is valid and matches no button.
        if (index >= ButtonList.Length)
        {
            Log.Error("[ToggleButtonList] SelectButton is failed. Make sure that ButtonList is valid.");
            return;
        }

        m_SelectedIndex = index;
        for (int i = 0; i < ButtonList.Length; i++)
            ButtonList[i]?.SetClick(i == index);
    }

    public void OnClick(int index)
    {
        // Comes from a button that is not in the list; passing it on would deselect all.
        if (index == -1)
            return;
        SelectButton(index);
        Log.Info($"ToggleButtonList is clicked : {index}");
        // Raised after the selection, so handlers already read the new index from
        // GetSelectedIndex.
        OnClickDelegate?.Invoke(index);
    }

    public void SetButtonVisible(int index, bool visible)
    {
        if (index < 0 || index >= ButtonList.Length)
        {
            Log.Error("[ToggleButtonList] SetButtonVisible is failed. Make sure that ButtonList is valid.");
            return;
        }

        if (ButtonList[index] is not { } button)
        {
            Log.Error("[ToggleButtonList] SetButtonVisible is failed. Make sure that ToggleButton is valid.");
            return;
        }

        if (index == 0 && !visible)
            Log.Warning($"[ToggleButtonList] Are you serious that default index({index}) is going to set to disable?");
        // Hiding a button leaves the selection as it is.
        button.Object.Active = visible;
    }

    public void SetButtonContents(int index, Sprite? sprite, string text)
    {
        // Covers both an index out of range and an empty slot.
        if (ButtonList.ElementAtOrDefault(index) is not { } button)
        {
            Log.Error("[ToggleButtonList] SetButtonContents is failed. Make sure that ButtonList is valid.");
            return;
        }

        button.SetImage(sprite);
        button.SetText(text);
    }

    protected override void WhenStarted() => SelectButton(GetSelectedIndex());
}
