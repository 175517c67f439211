namespace Ironvale.Game.Developer;

/// <summary>A page of the widget scene.</summary>
internal interface IWidgetPage
{
    string Title { get; }

    void Fill(RectTransform page);
}
