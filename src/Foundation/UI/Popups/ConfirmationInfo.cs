/*
 * Carries one question from its asker to ConfirmationScreen.Open, which copies the texts and
 * visibility flags at once, while the callbacks and closing flags are read when the player
 * answers.
 */
namespace Ironvale.Game.UI;

/// <summary>A question for the player; the texts must already be localized.</summary>
public sealed class ConfirmationInfo
{
    public string LocalizedTitleText { get; set; } = "";

    public string LocalizedSubtitleText { get; set; } = "";

    public string LocalizedDescriptionText { get; set; } = "";

    public string LocalizedCancelButtonText { get; set; } = "";

    public string LocalizedConfirmButtonText { get; set; } = "";

    /// <summary>
    /// Runs before the dialog closes; null just closes it.
    /// </summary>
    public Action? CancelButtonCallback { get; set; }

    public Action? ConfirmButtonCallback { get; set; }

    public bool ShowCancelButton { get; set; } = true;

    public bool ShowConfirmButton { get; set; } = true;

    /// <summary>
    /// Also decides whether Withdraw may close the question.
    /// </summary>
    public bool ShowCloseButtons { get; set; } = true;

    /// <summary>Any button closes the dialog.</summary>
    public bool Dismissable { get; set; } = true;

    public bool InstantClose { get; set; }

    public bool ShowSubText { get; set; }
}
