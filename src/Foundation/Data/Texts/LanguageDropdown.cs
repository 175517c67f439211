/*
 * Fills a dropdown from LocUtil's language codes each time it is enabled, and saves and applies
 * the player's choice. Options keep the order of the codes, so an option's index identifies its
 * language.
 */
namespace Ironvale.Game;

/// <summary>Lists all languages by their native names and switches to the selected one immediately.</summary>
public sealed class LanguageDropdown : Behaviour
{
    [Authored]
    public Dropdown? Languages { get; private set; }

    public void Choose(int index)
    {
        // An index out of range is ignored, and choosing the current language again neither saves
        // nor refreshes anything.
        if (LocUtil.LanguageIndexToCode(index) is not { } code || code == LocUtil.GetCurrentLanguageCode())
            return;
        PlayerPreferences.SetLanguage(code);
        LocUtil.SetLanguage(code);
    }

    protected override void WhenEnabled()
    {
        IReadOnlyList<string> codes = LocUtil.GetLanguageCodes();
        Languages!.Options.Clear();
        Languages.Options.AddRange(codes.Select(code => LocUtil.Localize(LocUtil.GetLanguageKeyFromCode(code))));
        Languages.Value = LocUtil.GetCurrentLanguageIndex();
    }
}
