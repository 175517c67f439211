namespace Ironvale.Engine;

/// <summary>A component of the interface: the object of a template that has one is a rectangle, whether it says so or not.</summary>
public interface IUiComponent;
