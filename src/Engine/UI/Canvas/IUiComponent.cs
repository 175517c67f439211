namespace Ironvale.Engine;

/// <summary>Marks UI components: a template object that has one always gets a <see cref="RectTransform"/>.</summary>
public interface IUiComponent;
