namespace Zelk.Inputs;

/// <summary>Marks what a component hears of pointers and keys. An event goes to the nearest object up from the hit one that handles its kind.</summary>
public interface IInputHandler;

public interface IPointerEnterHandler : IInputHandler { void OnPointerEnter(PointerData pointer); }

public interface IPointerExitHandler : IInputHandler { void OnPointerExit(PointerData pointer); }

public interface IPointerDownHandler : IInputHandler { void OnPointerDown(PointerData pointer); }

/// <summary>Told to the object that took the press, wherever the release is.</summary>
public interface IPointerUpHandler : IInputHandler { void OnPointerUp(PointerData pointer); }

/// <summary>Press and release on the same handler, without a drag in between.</summary>
public interface IPointerClickHandler : IInputHandler { void OnPointerClick(PointerData pointer); }

/// <summary>At the press, to the object that would take a drag.</summary>
public interface IPotentialDragHandler : IInputHandler { void OnPotentialDrag(PointerData pointer); }

public interface IBeginDragHandler : IInputHandler { void OnBeginDrag(PointerData pointer); }

public interface IDragHandler : IInputHandler { void OnDrag(PointerData pointer); }

public interface IEndDragHandler : IInputHandler { void OnEndDrag(PointerData pointer); }

public interface IScrollHandler : IInputHandler { void OnScroll(PointerData pointer); }

public interface ISelectHandler : IInputHandler { void OnSelect(); }

public interface IDeselectHandler : IInputHandler { void OnDeselect(); }

/// <summary>Enter was pressed while the object was selected.</summary>
public interface ISubmitHandler : IInputHandler { void OnSubmit(); }
