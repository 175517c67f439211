using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>A kind of building that a headquarters level allows, and how many more of it.</summary>
public sealed class UnlockedBuilding : Behaviour
{
    [Authored] public SimpleUnitPanel? Panel { get; private set; }
    [Authored] public Text? CountText { get; private set; }
    [Authored] public Text? NameText { get; private set; }

    public void Show(BuildingData row, int gain)
    {
        Object.Active = true;
        Panel!.Initialize(row);
        LocUtil.AssignText(CountText, UI.Util.ResourceQuantity(gain));
        LocUtil.AssignText(NameText, row.GetTextName());
    }

    /// <summary>Upwards, as the name is below. The count stays beside the top.</summary>
    public void GrowPicture(float growth)
    {
        RectTransform picture = Panel!.PortraitImage!.Rect;
        picture.SizeDelta *= 1 + (growth / picture.SizeDelta.X);
        picture.AnchoredPosition += new Vector2(0, growth);
        ((RectTransform)CountText!.Transform.Parent!).AnchoredPosition += new Vector2(0, growth);
    }
}
