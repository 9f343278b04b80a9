/*
 * Joins pictures to behaviour: the builder of a picture goes to a function that returns a React
 * component. This happens once, when the module loads; during a render it would make a new
 * component type each time, and React would mount the slider afresh and lose a running drag.
 */
import { artCellFactory } from '../art/art_cells';
import { horizontalSliderArtTable } from './horizontal_slider_art';
import { createRtStabSlider, createValueSlider } from './horizontal_sliders';
import { createTravelSlider } from './travel_slider';
import { verticalSliderArtTable } from './vertical_slider_art';
import { createDeadZoneSlider, createTopDeadZoneSlider, createVerticalSlider } from './vertical_sliders';

const vertical = artCellFactory(verticalSliderArtTable);
const horizontal = artCellFactory(horizontalSliderArtTable);

/** The sliders of the magnetic-switch pages. */
export const travelSliders = {
  TravelDistanceSettings: {
    Press: createTravelSlider(vertical.Slider_TopDown_WithIncreaseDecreaseButtons_TopDeadzone, true),
    Release: createTravelSlider(vertical.Slider_BottomUp_WithIncreaseDecreaseButtos_TopDeadzone, false),
  },
  DeadZone: createDeadZoneSlider(vertical.Slider_死区),
  TopDeadZone: createTopDeadZoneSlider(vertical.Slider_TopDeadzone),
  RT_Stab: createRtStabSlider(horizontal.slider),
  RT_Press: createValueSlider(horizontal.slider),
  RT_Release: createValueSlider(horizontal.slider2),
};

export const ValueSlider = createValueSlider(horizontal.slider);

/**
 * The `true` has to match the picture, whose track stands at x 67, where the top-down kind paints
 * its dead zone.
 */
export const VerticalTravelSlider = createVerticalSlider(vertical.Slider_上下, true);
