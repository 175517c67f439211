/*
 * Groups the tutorial gifts by chapter after loading. A chapter can have several gifts; one
 * without any gives an empty list.
 */
namespace Ironvale.Rules;

/// <summary>The gifts of the tutorial.</summary>
public sealed class TutorialGiftDB : DataBase<TutorialGift, string>
{
    private ILookup<int, TutorialGift> m_ByTutorialKey = null!;

    public List<TutorialGift> ByTutorialKey(int tutorialKey) => [.. m_ByTutorialKey[tutorialKey]];

    protected override void OnAllSheetsLoaded() => m_ByTutorialKey = GetValues().ToLookup(row => row.TutorialChunkKey);
}
